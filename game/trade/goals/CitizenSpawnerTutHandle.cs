namespace Vantor.Game;

/// <summary>Lets the neighbours come out, or removes them.</summary>
public class CitizenSpawnerTutHandle : TutorialAction
{
    [Description("whether neighbours are spawned from now on")] public bool IsEnabled = true;

    protected override void Begin()
    {
        if (CitizenSpawner.Instance != null)
            CitizenSpawner.Instance.IsEnabled = IsEnabled;
        Complete();
    }
}
