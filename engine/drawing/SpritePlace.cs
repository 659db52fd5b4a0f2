namespace Vantor.Engine;

/// <summary>The place of one sprite in a <see cref="SpritePage"/>.</summary>
sealed class SpritePlace(SpritePage page, RectInt area, SpritePage.Reader read)
{
    public SpritePage Page => page;

    /// <summary>The pixels in the page, with their margin.</summary>
    public RectInt Area => area;

    public SpritePage.Reader Read => read;

    /// <summary>The <see cref="Drawing.Pass"/> in which the sprite was last needed.</summary>
    public int LastPass { get; private set; } = Drawing.Pass;

    /// <summary>Notes that the sprite is needed. Returns false if the page is retired, so that the sprite needs a new place.</summary>
    public bool Use()
    {
        LastPass = Drawing.Pass;
        return !page.IsRetired;
    }
}
