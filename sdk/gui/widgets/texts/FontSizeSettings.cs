namespace Vantor.SDK;

/// <summary>The sizes in which each font may be used.</summary>
public class FontSizeSettings : SceneComponent
{
    public Setting[] Settings = [];

    public static FontSizeSettings Instance { get; private set; }

    public class Setting
    {
        public Font Font;
        public int[] AllowedSizes = [];
    }

    /// <summary>Returns null for a font that may have any size.</summary>
    public Setting GetSettings(Font _font) => Array.Find(Settings, setting => setting.Font == _font);

    /// <summary>Gives a text the allowed size nearest to its own.</summary>
    public void Normalize(Text _text)
    {
        if (GetSettings(_text.Font) is not { } setting)
            return;
        var nearest = setting.AllowedSizes.First(_text.FontSize);
        foreach (var size in setting.AllowedSizes)
            if (Math.Abs(size - _text.FontSize) < Math.Abs(nearest - _text.FontSize))
                nearest = size;
        _text.FontSize = nearest;
        _text.BestFit = false;
    }

    protected override void WhenEnabled()
    {
        if (Instance == null)
            Instance = this;
    }

    protected override void WhenDisabled()
    {
        if (Instance == this)
            Instance = null;
    }
}
