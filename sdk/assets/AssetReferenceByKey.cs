namespace Vantor.SDK;

/// <summary>A reference by an address of its own, whatever the content's path.</summary>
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
