namespace Vantor.Game;

/// <summary>Shows the icon of an entity type.</summary>
public class UITutorialEntityIcon : UITutorialPart
{
    public Image icon;

    public override void PreOpen() => Show(null);

    public override void Open(UITutorialData data)
    {
        if (data is UIData record && record.entity != null)
            Show(record.entity.Icon);
    }

    // An image without a sprite would be a white square.
    void Show(Sprite sprite) => (icon.Sprite, icon.Enabled) = (sprite, sprite != null);

    public class UIData : UITutorialData
    {
        public EntityData entity;
    }
}
