namespace Vantor.Game;

/// <summary>Shows its object only when a record has its key. Leave the object on in the layout, or the part is never registered.</summary>
public class UITutorialSwitcher : UITutorialPart
{
    public void Show() => SceneObject.SetActive(true);

    public void Hide() => SceneObject.SetActive(false);

    public override void PreOpen() => Hide();

    public override void Open(UITutorialData data)
    {
        if (data.key == key)
            Show();
    }
}
