namespace Vantor.SDK;

/// <summary>The id by which data and saved games knew the entry when it stood in a database.</summary>
public class LegacyIDData : PileData<LegacyIDSettings>
{
    [Description("the id that the entry had in its database")] public int ID = -1;

    public LegacyIDData() { }
    public LegacyIDData(int id) => ID = id;

    public int LocalID
    {
        get => LegacyIDSettings.GetLocalID(ID);
        set => ID = DataSettings?.ApplyPackageID(value) ?? LegacyIDSettings.GetLocalID(value);
    }

    public override void Init(PileEntry entry)
    {
        base.Init(entry);
        // Designers may write the local id alone.
        if (LegacyIDSettings.GetPacakgeKey(ID) == 0)
            LocalID = ID;
    }
}
