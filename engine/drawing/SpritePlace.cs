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

    /// <summary>Whether its page is a half page and the sprite is drawn larger than that allows.</summary>
    public bool IsOutgrown { get; set; }

    /// <summary>Notes that the sprite is needed. Returns false if it needs a new place, because its page is retired or outgrown.</summary>
    public bool Use()
    {
        if (IsOutgrown)
            return false;
        LastPass = Drawing.Pass;
        return !page.IsRetired;
    }
}
