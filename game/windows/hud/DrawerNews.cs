namespace Vantor.Game;

/// <summary>Stands on the badge of a button. While the badge shows, the drawer around the button has news, if there is one.</summary>
public class DrawerNews : SceneComponent
{
    ButtonDrawer drawer;

    protected override void WhenEnabled()
    {
        drawer = SceneObject.GetAbove<ButtonDrawer>();
        if (drawer != null)
            drawer.ShowNews(SceneObject.Get<Image>(), true);
    }

    protected override void WhenDisabled()
    {
        if (drawer != null)
            drawer.ShowNews(SceneObject.Get<Image>(), false);
    }
}
