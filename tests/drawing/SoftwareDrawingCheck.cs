using System.Linq;

namespace Cloverfold.Tests;

/// <summary>
/// Plays in the real window and compares what <see cref="SoftwareDevice"/> shows with the same lists drawn plainly, whole and in their own
/// order. ./test runs it on a virtual display.
/// </summary>
sealed class SoftwareDrawingCheck(SoftwareDevice saving) : IDrawDevice
{
    const int Width = 1280, Height = 720;

    /// <summary>
    /// The cached ground is rounded to bytes in another order, and a few pixels on the edges of triangles or of the texture's pixels may fall to the
    /// other side.
    /// </summary>
    const int RoundingError = 6, MostWrongPixels = 100;

    /// <summary>Sprites that were copied at the size of the screen may be half a pixel beside their place, but whole blocks look the same.</summary>
    const int Block = 16, MostBlockError = 8;

    readonly GpuDevice plain = new();
    readonly List<ScreenList> lists = [];
    Color background;
    int listCount, picture;
    bool drawsToWindow;

    public int MaxTextureSize => saving.MaxTextureSize;
    public int Generation => saving.Generation;
    public float MipmapsSufficeFrom => saving.MipmapsSufficeFrom;

    public static int Run(string dataFolder)
    {
        Start(dataFolder, withGameContent: true, inWindow: true);
        var check = new SoftwareDrawingCheck((SoftwareDevice)Drawing.Device);
        Drawing.Device = check;
        Valley.Open();
        Play.Wait(3);
        Drawing.OnlyForScreenshots = false;
        var failures = new List<string>();
        Step("standing", static () => Play.Frames(8));
        Step("dragging along the brook", static () => Scroll(new(0.23f, 0, -0.11f)));
        Step("dragging back", static () => Scroll(new(-0.31f, 0, -0.07f)));
        Step("dragging a little", static () => Scroll(new(0.012f, 0, -0.02f)));
        Step("a new building", static () => Valley.Create("bench"));
        Step("zooming", static () => GameCamera.Instance.Zoom(GameCamera.ZoomLevel.Far, instant: true));
        Step("dragging from afar", static () => Scroll(new(0.5f, 0, 0.9f)));
        Step("dragging until sprites are copied", check.ScrollUntilCopied);
        Step("zooming slowly", static () => { GameCamera.Instance.Zoom(GameCamera.ZoomLevel.Normal); Play.Wait(1.2f); });
        Step("an open window", static () => { WindowBase.Open<UISettingsInterface>(); Play.Frames(30); });
        Step("the pointer over a window", static () => Play.MoveTo(new(640, 400)));
        Step("a closed window", static () => { WindowBase.Close<UISettingsInterface>(); Play.Frames(20); });
        failures.ForEach(Console.WriteLine);
        return failures.Count;

        void Step(string name, Action act)
        {
            act();
            Play.Frames(3);
            if (check.CountWrongPixels() is > MostWrongPixels and var wrong)
                failures.Add($"After {name}, {wrong} pixels differ.");
            if (check.CountWrongBlocks() is > 0 and var blocks)
                failures.Add($"After {name}, {blocks} blocks look different.");
        }

        static void Scroll(Vector3 step)
        {
            for (var i = 0; i < 15; i++)
                ScrollOnce(step);
        }
    }

    static void ScrollOnce(Vector3 step)
    {
        GameCamera.Instance.ScrollTo(GameCamera.Instance.GetPosition() + step);
        Play.Frames(1);
    }

    void ScrollUntilCopied()
    {
        for (var i = 0; !lists[0].Pieces.ToArray().Any(static piece => piece.State < 0); i++)
        {
            if (i == 1000)
                throw new TimeoutException("No sprite is drawn from a copy of its page.");
            ScrollOnce(new(i % 20 < 10 ? 0.1f : -0.1f, 0, 0));
        }
    }

    public int CreateTexture(int width, int height, int levels, TextureWrap wrap, TextureFilter filter, ReadOnlySpan<byte> pixels) =>
        saving.CreateTexture(width, height, levels, wrap, filter, pixels);

    public void UpdateTexture(int texture, RectInt area, int levels, ReadOnlySpan<byte> pixels) => saving.UpdateTexture(texture, area, levels, pixels);
    public int CreateAlphaTexture(int width, int height) => saving.CreateAlphaTexture(width, height);
    public void UpdateAlpha(int texture, RectInt area, ReadOnlySpan<byte> alphas) => saving.UpdateAlpha(texture, area, alphas);
    public int CreateTarget(int width, int height, int samples) => saving.CreateTarget(width, height, samples);
    public void Read(int target, int width, int height, Span<byte> pixels) => saving.Read(target, width, height, pixels);

    public void Free(int texture)
    {
        lists.ForEach(static list => list.Forget());
        saving.Free(texture);
    }

    public void SetTarget(int target, int width, int height, Color? clear)
    {
        drawsToWindow = target == 0;
        if (drawsToWindow && clear is { } color)
            (background, listCount) = (color, 0);
        saving.SetTarget(target, width, height, clear);
    }

    public void Draw(DrawList list, in Matrix4x4 toClip)
    {
        if (listCount == lists.Count)
            lists.Add(new());
        if (drawsToWindow)
            lists[listCount++].Read(list, toClip, new(0, 0, Width, Height), saving.Pages);
        saving.Draw(list, toClip);
    }

    public void EndFrame() => saving.EndFrame();

    int CountWrongPixels()
    {
        var (shown, expected) = (App.Window.ReadPixels(), DrawPlainly(withCopies: true));
        var wrong = 0;
        for (var i = 0; i < shown.Length; i += 4)
            if (Differs(i) || Differs(i + 1) || Differs(i + 2))
                wrong++;
        return wrong;

        bool Differs(int at) => Math.Abs(shown[at] - expected[at]) > RoundingError;
    }

    int CountWrongBlocks()
    {
        var (shown, expected) = (App.Window.ReadPixels(), DrawPlainly(withCopies: false));
        var wrong = 0;
        for (var y = 0; y < Height; y += Block)
            for (var x = 0; x < Width; x += Block)
                if (Math.Abs(Sum(shown, x, y) - Sum(expected, x, y)) > MostBlockError * Block * Block * 3)
                    wrong++;
        return wrong;

        static int Sum(byte[] pixels, int x, int y)
        {
            var sum = 0;
            for (var row = y; row < y + Block; row++)
                for (var i = (row * Width + x) * 4; i < (row * Width + x + Block) * 4; i += 4)
                    sum += pixels[i] + pixels[i + 1] + pixels[i + 2];
            return sum;
        }
    }

    byte[] DrawPlainly(bool withCopies)
    {
        if (picture == 0)
            picture = plain.CreateTarget(Width, Height, 1);
        plain.SetTarget(picture, Width, Height, background);
        foreach (var list in lists[..listCount])
            plain.Draw(list.List, list.ToClip, withCopies ? PiecesOf(list) : list.List.Batches, list.List.Indices);
        var pixels = new byte[Width * Height * 4];
        plain.Read(picture, Width, Height, pixels);
        plain.SetTarget(0, Width, Height, null);
        return pixels;
    }

    /// <summary>One batch for each piece, in the list's own order.</summary>
    static DrawBatch[] PiecesOf(ScreenList list)
    {
        var pieces = list.Pieces.ToArray();
        Array.Sort(pieces, static (a, b) => a.FirstIndex.CompareTo(b.FirstIndex));
        return Array.ConvertAll(pieces, piece =>
            list.List.Batches[piece.Batch] with { Texture = piece.Texture, FirstIndex = piece.FirstIndex, IndexCount = piece.IndexCount });
    }
}
