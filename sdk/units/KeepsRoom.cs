namespace Vantor.SDK;

/// <summary>Nobody stands close to it, and no small thing comes up there.</summary>
public class KeepsRoom : SceneComponent
{
    protected override void WhenEnabled() => StandingRoom.Things.Add(this);

    protected override void WhenDisabled() => StandingRoom.Things.Remove(this);
}
