namespace Vantor.SDK;

/// <summary>A block that uses settings shared by all piles.</summary>
public abstract class PileDataWithGlobalSettings<TGlobal> : PileData where TGlobal : PileGlobalSettings, new()
{
    public TGlobal GlobalSettings { get; private set; }

    public override void Init(PileEntry entry) => GlobalSettings = PilePreferences.Instance.Get<TGlobal>();
}
