namespace Vantor.SDK;

/// <summary>Gives a view named NAME the pictures `map/NAME` and `map/NAME.shadow`, unless its text names others.</summary>
public class NamedPictures : SceneComponent, ITemplateLoaded
{
    public SpritePainter body, shadow;

    void ITemplateLoaded.TemplateLoaded()
    {
        Fill(body, $"map/{ObjectName}");
        Fill(shadow, $"map/{ObjectName}.shadow");
    }

    static void Fill(SpritePainter painter, string path)
    {
        if (painter != null && painter.Sprite == null)
            painter.Sprite = AssetStore.Load<Sprite>(path);
    }
}
