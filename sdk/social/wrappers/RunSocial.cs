namespace Vantor.SDK;

/// <summary>Lets the button on its object call a function of the social wrappers.</summary>
public class RunSocial : SceneComponent
{
    public SocialFunction socialFunction;

    protected override void WhenStarted()
    {
        var button = SceneObject.Get<Button>();
        if (button != null)
            button.Clicks.Add(() => SocialManager.CallFunction(socialFunction));
    }
}
