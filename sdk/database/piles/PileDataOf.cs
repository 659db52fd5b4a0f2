namespace Vantor.SDK;

/// <summary>A block that uses settings of its pile.</summary>
public abstract class PileData<T> : PileData where T : PileSettings
{
    /// <summary>Null when the pile has none.</summary>
    public T DataSettings { get; private set; }

    public override void Init(PileEntry entry) => DataSettings = entry.Owner.GetSettings<T>();
}
