namespace Vantor.SDK;

/// <summary>An entry that is on or off, such as the dot of a page.</summary>
public class SpriteToggle : GUIItem
{
    [Stored] Sprite activeSprite;

    [Stored, Description("without one, the picture pales when off")]
    Sprite passiveSprite;

    [Stored] Image image;
    bool _isChecked = true;

    public bool Active
    {
        get => _isChecked;
        set
        {
            if (_isChecked == value)
                return;
            _isChecked = value;
            if (passiveSprite == null)
                image.Color = Color.White with { A = value ? 1 : 0.5f };
            else
                image.Sprite = value ? activeSprite : passiveSprite;
        }
    }
}
