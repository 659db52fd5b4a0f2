/*
 * Changes the sprite only when Active is assigned, so until then the image keeps the sprite it
 * has, whatever _isCheced says.
 */
namespace Vantor.Game;

/// <summary>Gives an image one of two sprites.</summary>
public class ImageToggle : SceneComponent
{
    public Sprite activeSprite, passiveSprite;
    public Image image;

    [Stored] bool _isCheced = true;

    public bool Active
    {
        get => _isCheced;
        set
        {
            _isCheced = value;
            image.Sprite = value ? activeSprite : passiveSprite;
        }
    }
}
