namespace Vantor.SDK;

/// <summary>A reference to content by its address and not by its path.</summary>
public class AssetReferenceByKey<T> : ContentReference<T>, IMadeFromText where T : EngineObject
{
    [Stored] string key = "";

    public AssetReferenceByKey() { }
    public AssetReferenceByKey(string guid) : base(guid) { }

    public string Address => key;
    public override object RuntimeKey => key;
    public override bool RuntimeKeyIsValid() => !string.IsNullOrWhiteSpace(key);

    void IMadeFromText.MakeFromText(string text) => key = text;
}
