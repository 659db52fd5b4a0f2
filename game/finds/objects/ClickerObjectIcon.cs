namespace Vantor.Game;

/// <summary>A find that shows the icon of its entry in the group, and bursts when it is taken.</summary>
public class ClickerObjectIcon : ClickerObject
{
    [Stored] SpritePainter image;

    protected override void OnInit()
    {
        base.OnInit();
        image.Sprite = Info?.Icon;
    }

    protected override void OnCollected() => Vanish(0.08f, 0.1f, Vector3.One, new(1.2f, 0.9f, 1.2f), new(1.15f), new(1.3f));
}
