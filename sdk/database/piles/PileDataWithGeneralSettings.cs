namespace Vantor.SDK;

/// <summary>A block that uses settings of its pile and settings shared by all piles.</summary>
public abstract class PileDataWithGeneralSettings<TData, TGlobal> : PileData<TData>
    where TData : PileSettings
    where TGlobal : PileGlobalSettings, new()
{
    public TGlobal GlobalSettings { get; private set; }

    public override void Init(PileEntry entry)
    {
        base.Init(entry);
        GlobalSettings = PilePreferences.Instance.Get<TGlobal>();
    }
}
