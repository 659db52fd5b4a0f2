/*
 * Init puts the icon of the entity's type on TargetImage; without a TargetImage, SetImage and
 * SetFlip do nothing.
 */
namespace Vantor.SDK;

/// <summary>Shows the icon of the entity's type in its view.</summary>
public class SetIconAsSprite : SceneComponent, IEntityView
{
    public SpritePainter TargetImage;

    public void Init(EntityBase entity, EntityData entityData) => SetImage(entityData.Icon);

    public void SetImage(Sprite sprite)
    {
        if (TargetImage != null)
            TargetImage.Sprite = sprite;
    }

    public void SetFlip(bool isFlipped)
    {
        // Replaces the whole local scale, not only the sign of x.
        if (TargetImage != null)
            TargetImage.Transform.LocalScale = new(isFlipped ? -1 : 1, 1, 1);
    }
}
