namespace Vantor.SDK;

/// <summary>Plays a sound of the database at the agent's position.</summary>
public class SoundPlay : SoundAction
{
    [Id(typeof(SoundDatabase))]
    public GraphValue<int> Sound = new();

    public override string info => $"Play {(Entry != null ? Entry.ObjectName : Sound)}";

    Sound Entry => SoundDatabase.Get(Sound.Value);

    protected override SoundObject Play() => Entry != null ? Entry.Play(agent.Position) : null;
}
