namespace Vantor.SDK;

/// <summary>Replays the tween of its object whenever the object is shown after the profile has loaded.</summary>
public class PlayTweenOnEnable : SceneComponent
{
    TweenBase tweener;

    public void Refresh()
    {
        if (tweener == null)
            tweener = SceneObject.Get<TweenBase>();
        tweener.ResetToBeginning();
        tweener.PlayForward();
    }

    protected override void WhenEnabled()
    {
        if (Player.Current != null && Player.Current.IsLoaded)
            Refresh();
    }
}
