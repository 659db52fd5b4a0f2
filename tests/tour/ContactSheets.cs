using SkiaSharp;

namespace Cloverfold.Tests;

/// <summary>Puts screenshots side by side at half their size, each with its name.</summary>
static class ContactSheets
{
    const int Columns = 4, Rows = 4, Caption = 28;

    /// <summary>Saves the named pictures of a folder as FOLDER-1.png, FOLDER-2.png and so on.</summary>
    public static void Save(string folder, List<string> names)
    {
        var (width, height) = (App.Window.Width / 2, App.Window.Height / 2);
        using var font = new SKFont(Font.Regular.FaceFor('a', FontStyle.Normal).Typeface, 20);
        using var ink = new SKPaint { Color = SKColors.White };
        for (var first = 0; first < names.Count; first += Columns * Rows)
        {
            var count = Math.Min(Columns * Rows, names.Count - first);
            using var sheet = SKSurface.Create(new SKImageInfo(Columns * width, (count + Columns - 1) / Columns * (height + Caption)));
            sheet.Canvas.Clear(new SKColor(0x4A, 0x25, 0x08));
            for (var i = 0; i < count; i++)
            {
                var (x, y) = (i % Columns * width, i / Columns * (height + Caption));
                using var picture = SKImage.FromEncodedData(Path.Combine(folder, names[first + i] + ".png"));
                sheet.Canvas.DrawText(names[first + i], x + 8, y + Caption - 7, SKTextAlign.Left, font, ink);
                sheet.Canvas.DrawImage(picture, SKRect.Create(x, y + Caption, width, height), new SKSamplingOptions(SKFilterMode.Linear));
            }
            using var image = sheet.Snapshot();
            using var data = image.Encode(SKEncodedImageFormat.Png, 100);
            File.WriteAllBytes($"{folder}-{first / (Columns * Rows) + 1}.png", data.ToArray());
        }
    }
}
