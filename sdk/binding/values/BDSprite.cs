/*
 * Holds a sprite, with storage, comparison and events inherited.
 */
namespace Vantor.SDK;

public class BDSprite : BindingDataType<Sprite>
{
    public BDSprite() { }

    public BDSprite(Sprite _value) : base(_value) { }
}
