# The letters of all languages, as buttons and as notes show them.
Letters stretch
  ground stretch
    + ImageView sprite=window-frame
  latin top size=640,250 pos=0,-150
    + TextView wrap fontSize=30 color=#8a2a5c text="ABCDEFGHIJKLMNOPQRSTUVWXYZ abcdefghijklmnopqrstuvwxyz ÄÖÜẞäöüß ÀÂÆÇÉÈÊËÎÏÔŒÙÛŸ àâæçéèêëîïôœùûÿ ÅØåø ÁÍÑÓÚ¡¿áíñóú ÃÕãõ ĞİŞğış 0123456789"
  russian top size=640,200 pos=0,-400
    + TextView wrap fontSize=30 color=#8a2a5c text="АБВГДЕЁЖЗИЙКЛМНОПРСТУФХЦЧШЩЪЫЬЭЮЯ абвгдеёжзийклмнопрстуфхцчшщъыьэюя Съешь же ещё этих мягких булок. Уровень 12 пройден! Подъезд, объём"
  vietnamese top size=640,400 pos=0,-720
    + TextView wrap fontSize=30 color=#8a2a5c text="ẢẠẰẮẲẴẶẦẤẨẪẬ ẺẼẸỀẾỂỄỆ ỈỊỎỌỒỐỔỖỘỜỚỞỠỢ ỦỤỪỨỬỮỰ ỶỸỴ ƠƯĂÂĐÊÔ ảạằắẳẵặầấẩẫậ ẻẽẹềếểễệ ỉịỏọồốổỗộờớởỡợ ủụừứửữự ỷỹỵ ơưăâđêô Tiếng Việt: Đổi chỗ hai viên kẹo để xếp thẳng hàng ba viên giống nhau. Ấn để bỏ qua. Những người thợ nướng bánh quý hiếm"
  buttons top size=640,200 pos=0,-1040
    + TextView wrap fontSize=48 color=#ffffff outlineWidth=0.08 outlineColor=#7c1549 text="Играть дальше Жизнь\nThử lại Mở khoá ngay Cửa hàng"
