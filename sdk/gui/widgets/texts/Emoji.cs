namespace Vantor.SDK;

/// <summary>A small picture that can appear inside a text.</summary>
public class Emoji
{
    [Stored, Description("as it is written in texts")]
    string name = "";

    [Stored, Description("its part of the atlas, if it is no sprite")]
    Rect rect;

    [Stored] Sprite sprite;

    public Emoji() { }

    public Emoji(string _name, Rect _rect) => (name, rect) = (_name, _rect);

    public Emoji(string _name, Sprite _sprite) => (name, sprite) = (_name, _sprite);

    public string Name => name;
    public Rect Rect => rect;
    public Sprite Sprite => sprite;
    public bool useSprite => sprite != null;
}
