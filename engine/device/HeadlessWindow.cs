namespace Vantor.Engine;

/// <summary>
/// A window without a picture whose input is set by code, for tests and scripts. It can wrap a real window, to which it forwards everything that the
/// script does not control.
/// </summary>
public sealed class HeadlessWindow(IWindowDevice? real = null, int width = 1280, int height = 720) : IWindowDevice
{
    readonly HashSet<Key> held = [];
    readonly List<Key> pressed = [], nextPressed = [];
    string nextTyped = "", clipboard = "";
    float nextWheel;

    public int Width { get; set; } = real?.Width ?? width;
    public int Height { get; set; } = real?.Height ?? height;
    public float Dpi => real?.Dpi ?? 96;
    public float RefreshRate => real?.RefreshRate ?? 60;
    public bool IsMinimised { get; set; }
    public bool CloseAsked { get; set; }
    public Vector2 PointerPosition { get; set; }
    public bool PointerHeld { get; set; }
    public float Wheel { get; private set; }
    public string Typed { get; private set; } = "";
    public IReadOnlyList<Key> Pressed => pressed;
    public bool NeverSleep { get; set; }
    public bool ShowsPointer { get; set; } = true;

    /// <summary>The fingers on the screen.</summary>
    public List<(int Id, Vector2 Position)> Touches { get; } = [];

    /// <summary>The addresses that the game opened.</summary>
    public List<string> OpenedLinks { get; } = [];

    public int TouchCount => Touches.Count;
    public (int Id, Vector2 Position) Touch(int index) => Touches[index];
    public bool IsHeld(Key key) => held.Contains(key);
    public void OpenLink(string url) => OpenedLinks.Add(url);

    public string Clipboard
    {
        get => clipboard;
        set => clipboard = value;
    }

    /// <summary>Turns the mouse wheel. The game sees it in the next frame.</summary>
    public void Turn(float steps) => nextWheel += steps;

    /// <summary>Types a text. The game sees it in the next frame.</summary>
    public void Type(string text) => nextTyped += text;

    public void Press(Key key)
    {
        held.Add(key);
        nextPressed.Add(key);
    }

    public void Release(Key key) => held.Remove(key);

    public void Poll()
    {
        if (real != null)
        {
            real.Poll();
            (Width, Height, CloseAsked) = (real.Width, real.Height, CloseAsked || real.CloseAsked);
        }
        (Wheel, nextWheel) = (nextWheel, 0);
        (Typed, nextTyped) = (nextTyped, "");
        pressed.Clear();
        pressed.AddRange(nextPressed);
        nextPressed.Clear();
    }

    public byte[] ReadPixels() => real?.ReadPixels() ?? new byte[Width * Height * 4];
}
