/*
 * Writes the sprite to a SpritePainter or an Image, whichever the component turns out to be, and
 * leaves other kinds untouched.
 */
namespace Vantor.SDK;

/// <summary>The picture that a sprite painter or an image shows in this mode.</summary>
public class SwitchSprite : ModeSwitcher.SwitchData<SwitchSprite>
{
    public SceneComponent Image;
    public Sprite Sprite;

    public override void Apply(bool _isDefault)
    {
        if (Image == null)
            return;
        if (Image is SpritePainter painter)
            painter.Sprite = Sprite;
        else if (Image is Image image)
            image.Sprite = Sprite;
    }

    /// <summary>
    /// The first lambda matches entries by Image alone. The second reads the sprite that the
    /// component shows when it runs, so a default holds that picture and not the mode's.
    /// </summary>
    public override IEnumerable<SwitchSprite> GetDefaults(IEnumerable<SwitchSprite> _allData) => GenerateDefaults(_allData,
        static (made, data) => made.Image == data.Image,
        static data => new() { Image = data.Image, Sprite = data.Image is SpritePainter painter ? painter.Sprite : data.Image is Image image ? image.Sprite : null });

    public override bool Equals(SwitchSprite other) => other != null && Image == other.Image && Sprite == other.Sprite;
}
