namespace Vantor.SDK;

/// <summary>A small picture that stands in texts.</summary>
public class Emoji
{
    /// <summary>As it is written in texts.</summary>
    [Stored] string name = "";

    /// <summary>Its part of the atlas, if it is no sprite.</summary>
    [Stored] Rect rect;

    [Stored] Sprite sprite;

    public Emoji() { }

    public Emoji(string _name, Rect _rect) => (name, rect) = (_name, _rect);

    public Emoji(string _name, Sprite _sprite) => (name, sprite) = (_name, _sprite);

    public string Name => name;
    public Rect Rect => rect;
    public Sprite Sprite => sprite;
    public bool useSprite => sprite != null;
}
