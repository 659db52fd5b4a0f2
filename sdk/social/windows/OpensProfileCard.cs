namespace Vantor.SDK;

/// <summary>Lets a button open the profile card, which refuses to open in the usual way.</summary>
[Needs(typeof(Button))]
public class OpensProfileCard : SceneComponent
{
    protected override void WhenCreated() => SceneObject.Get<Button>().Clicks.Add(static () => WindowBase.GetElement<UIProfileCard>().OpenForced());
}
