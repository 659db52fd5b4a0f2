namespace Vantor.Game;

/// <summary>A trigger that gives the rewards of some generators, whether or not there is room for them.</summary>
public class TCCallGenerator : TriggerController
{
    [Stored] TaskData[] generators = [];

    public IReadOnlyList<TaskData> Generators => generators;

    public override void Fire(ulong activations, int power, SceneObject target)
    {
        foreach (var generator in generators)
            PlayerItems.Current.AddItems(generator.Generate().Rewards.ToItems(), target, ProcessMethod.NoCheck);
    }
}
