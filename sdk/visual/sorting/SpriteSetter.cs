namespace Vantor.SDK;

/// <summary>Puts one picture on several painters.</summary>
public class SpriteSetter : SceneComponent
{
    [Stored] SpritePainter[] sprites = [];

    public void Set(Sprite sprite)
    {
        foreach (var painter in sprites)
            painter.Sprite = sprite;
    }
}
