/** The icons in use, by their file's name. Add a name to the pattern to use another one. */
const files = import.meta.glob<string>(
  '/node_modules/@fortawesome/fontawesome-free/svgs/{solid,brands}/{arrow-left,arrow-right,angles-left,angles-right,arrow-down,arrow-up,filter,sitemap,table-columns,bars,xmark,user,user-secret,user-group,circle-question,circle-check,circle-xmark,circle-info,triangle-exclamation,circle-exclamation,chevron-left,chevron-right,chevron-down,chevron-up,magnifying-glass,gear,right-from-bracket,pen,trash,plus,minus,check,eye,eye-slash,lock,envelope,phone,location-dot,calendar-days,print,download,upload,camera,image,file,file-word,file-excel,file-powerpoint,file-pdf,file-image,file-zipper,ellipsis-vertical,arrow-up-right-from-square,cookie-bite,facebook,instagram,youtube,flickr,star,arrows-rotate,key,list,lock-open,user-plus,shield-halved,clock-rotate-left}.svg',
  { eager: true, query: '?url', import: 'default' },
)

export type IconName = string

export const icons: Record<IconName, string> = Object.fromEntries(
  Object.entries(files).map(([file, url]) => [file.slice(file.lastIndexOf('/') + 1, -4), url]),
)
