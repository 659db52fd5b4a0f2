/*
 * Turns a person's text into atlas pictures: a portrait for each mood, overlays with only what a
 * blink or speech changes, and an avatar for the mood "happy". Draw gets SVG from PortraitBuilder,
 * and Paint rasterises it for portraits and avatars alike, with a canvas transform from the
 * caller. An overlay is built from the same node with a few values replaced and is then compared
 * with the portrait of its mood, so that portrait has to be painted first. A text whose "only" is
 * "avatar" skips portraits and overlays.
 */
using System.Text.RegularExpressions;
using Svg.Skia;

namespace Cloverfold.Pictures;

/// <summary>Draws speaking people in four moods, what changes when they blink and speak, and their avatars.</summary>
sealed class PortraitWorkshop(string content) : IWorkshop
{
    const float Scale = 1.5f;
    const int AvatarSize = 192;

    readonly PortraitParts parts = new("portraits/parts", content);

    public string Folder => "portraits";
    public string Ending => ".person";

    public string[] Draw(string text, AtlasText atlas)
    {
        var (name, node) = (Path.GetFileNameWithoutExtension(text), Texts.Read(content, text));
        bool speaks = node.Find("only")?.Text != "avatar";
        foreach (var mood in parts.Moods.Entries)
        {
            var (svg, center, radius) = PortraitBuilder.Build(parts, new Person(node, parts, mood.Key!));
            if (speaks)
            {
                var portrait = PaintPortrait(svg);
                atlas.Add($"{name}-{mood.Key}", portrait, 100 * Scale);
                var own = new Person(node, parts, mood.Key!);
                // A mood whose eyes are "joy" gets no blink entry in the atlas.
                if (own.Mood("eyes") != "joy")
                    AddMoment("blink", ("eyes", "blink"));
                // A moustache hides the mouth, so it moves too.
                AddMoment("speech", ("mouth", own.Mood("speech")), ("tips", $"{own.MoodNumber("tips") + own.Numbers("speech-tips", "0")[0]}"));

                void AddMoment(string moment, params (string, string)[] changes)
                {
                    var changed = PaintPortrait(PortraitBuilder.Build(parts, new Person(node, parts, mood.Key!, changes)).Svg);
                    atlas.Add($"{name}-{mood.Key}-{moment}", changed.OnlyChanges(portrait, around: 3), 100 * Scale);
                }
            }
            if (mood.Key == "happy")
                atlas.Add(name, PaintAvatar(svg, center, radius), 150);
        }
        return [.. parts.Files];
    }

    /// <summary>
    /// At a scale of 1.5, the 480 × 600 pixels show 320 × 400 units of the SVG.
    /// </summary>
    static Drawn PaintPortrait(string svg) => Paint(svg, 480, 600, static canvas => canvas.Scale(Scale));

    /// <summary>The head alone, drawn small with lines as thick as those of icons.</summary>
    static Drawn PaintAvatar(string svg, Vector2 center, float radius) =>
        Paint(Regex.Replace(svg, """stdDeviation="1\.[45]"(?=\s*/><feComponentTransfer><feFuncA)""", "stdDeviation=\"2.1\""), AvatarSize, AvatarSize, canvas =>
        {
            const float Middle = AvatarSize / 2f;
            using var circle = new SKRoundRect(new SKRect(1, 1, AvatarSize - 1, AvatarSize - 1), Middle);
            canvas.ClipRoundRect(circle, SKClipOperation.Intersect, antialias: true);
            using var sky = new SKPaint { Shader = SKShader.CreateLinearGradient(new(0, 0), new(0, AvatarSize), [new SKColor(0xFFFFFAE8), new SKColor(0xFFF3CD90)], SKShaderTileMode.Clamp) };
            // The sky is painted before the transforms below, so its gradient runs over the
            // avatar's pixels whatever the head's place and size.
            canvas.DrawPaint(sky);
            // Read from the last step to the first: the head's centre moves to the origin, its
            // radius is stretched to 96 pixels, and the result moves to the middle. A radius of 64
            // gives a scale of 1.5.
            canvas.Translate(Middle, Middle);
            canvas.Scale(Middle / radius);
            canvas.Translate(-center.X, -center.Y);
        });

    static Drawn Paint(string svg, int width, int height, Action<SKCanvas> prepare)
    {
        using var drawing = new SKSvg();
        var picture = drawing.FromSvg(svg) ?? throw new InvalidDataException("a portrait cannot be drawn");
        // It is drawn at twice the size, because SVG filters have no anti-aliasing.
        using var surface = SKSurface.Create(new SKImageInfo(width * 2, height * 2, SKColorType.Rgba8888, SKAlphaType.Premul));
        // This comes before prepare, so callers can reckon in pixels of the final size.
        surface.Canvas.Scale(2);
        prepare(surface.Canvas);
        surface.Canvas.DrawPicture(picture);
        using var image = surface.Snapshot();
        // The returned Drawn keeps this bitmap, so it is not disposed here.
        var small = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        using (var pixels = small.PeekPixels())
            image.ScalePixels(pixels, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        return new Drawn(small, new Int2(width / 2, height / 2));
    }
}
