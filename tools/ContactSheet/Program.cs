using System.Text.RegularExpressions;
using Pelloria.Tools.ContactSheet;
using SkiaSharp;
using Svg.Skia;

// Draws every picture of one folder on one sheet, small and large, on a dark and a light ground,
// so that the odd one out of a family shows at once.
// Use: ContactSheet <picture folder> <sheet.png> [name filter]

const int SmallSize = 60;
const int LargeSize = 120;
const int Gap = 6;
const int LabelHeight = 18;
const int Columns = 6;
const int CellWidth = (SmallSize + LargeSize) + (3 * Gap);
const int CellHeight = LargeSize + (2 * Gap) + LabelHeight;

if (args.Length < 2)
{
    Console.Error.WriteLine("Use: ContactSheet <picture folder> <sheet.png> [name filter]");
    return 2;
}

string folder = Path.GetFullPath(args[0]);
string? palette = FindPalette(folder);
if (palette == null)
{
    Console.Error.WriteLine($"No palette.json in {folder} or above it.");
    return 1;
}

Regex filter = new(args.Length > 2 ? args[2] : "");
PictureFamily families = new(palette);
List<Picture> pictures = Directory.EnumerateFiles(folder, "*.svg", SearchOption.AllDirectories)
    .SelectMany(families.Expand)
    .Where(p => filter.IsMatch(p.Name))
    .OrderBy(p => p.Name, StringComparer.Ordinal)
    .ToList();

int faults = 0;
foreach (IGrouping<string, Picture> twins in pictures.GroupBy(p => p.Name).Where(g => g.Count() > 1))
{
    Console.Error.WriteLine($"{twins.Key}: drawn {twins.Count()} times");
    faults++;
}

int rows = (pictures.Count + Columns - 1) / Columns;
using SKBitmap sheet = new(Columns * CellWidth, Math.Max(1, rows) * CellHeight);
using SKCanvas canvas = new(sheet);
canvas.Clear(new SKColor(0x2c, 0x20, 0x52));
using SKPaint dark = new() { Color = new SKColor(0x4d, 0x3e, 0x93) };
using SKPaint light = new() { Color = new SKColor(0xff, 0xee, 0xd8) };
using SKPaint ink = new() { Color = SKColors.White, IsAntialias = true };
using SKFont font = new(SKTypeface.Default, 12);

for (int i = 0; i < pictures.Count; i++)
{
    float x = (i % Columns * CellWidth) + Gap;
    float y = (i / Columns * CellHeight) + Gap;
    canvas.DrawRect(x, y, LargeSize, LargeSize, dark);
    canvas.DrawRect(x + LargeSize + Gap, y, SmallSize, SmallSize, light);
    canvas.DrawRect(x + LargeSize + Gap, y + SmallSize, SmallSize, SmallSize, dark);
    using SKSvg svg = new();
    SKPicture? drawing = null;
    try
    {
        drawing = svg.FromSvg(pictures[i].Svg);
    }
    catch (System.Xml.XmlException fault)
    {
        Console.Error.WriteLine($"{pictures[i].Name}: {fault.Message}");
    }

    if (drawing == null || drawing.CullRect.IsEmpty || pictures[i].Svg.Contains('{'))
    {
        Console.Error.WriteLine($"{pictures[i].Name}: cannot be drawn");
        faults++;
    }
    else
    {
        Draw(drawing, x, y, LargeSize);
        Draw(drawing, x + LargeSize + Gap, y, SmallSize);
        Draw(drawing, x + LargeSize + Gap, y + SmallSize, SmallSize);
    }

    canvas.DrawText(pictures[i].Name, x, y + LargeSize + 14, SKTextAlign.Left, font, ink);
}

string sheetPath = Path.GetFullPath(args[1]);
Directory.CreateDirectory(Path.GetDirectoryName(sheetPath)!);
using (FileStream file = File.Create(sheetPath))
{
    sheet.Encode(file, SKEncodedImageFormat.Png, 100);
}

Console.WriteLine($"{pictures.Count} pictures, {faults} faults, {new FileInfo(sheetPath).Length / 1024} KB");
return faults == 0 ? 0 : 1;

void Draw(SKPicture drawing, float left, float top, float size)
{
    SKRect box = drawing.CullRect;
    float scale = size / Math.Max(box.Width, box.Height);
    canvas.Save();
    canvas.Translate(left + ((size - (box.Width * scale)) / 2), top + ((size - (box.Height * scale)) / 2));
    canvas.Scale(scale);
    canvas.Translate(-box.Left, -box.Top);
    canvas.DrawPicture(drawing);
    canvas.Restore();
}

static string? FindPalette(string start)
{
    for (DirectoryInfo? at = new(start); at != null; at = at.Parent)
    {
        string path = Path.Combine(at.FullName, "palette.json");
        if (File.Exists(path))
        {
            return path;
        }
    }

    return null;
}
