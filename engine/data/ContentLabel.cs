namespace Vantor.Engine;

/// <summary>A name that designers give to several pieces of content at once.</summary>
public sealed class ContentLabel : IContentKey, IMadeFromText
{
    [Stored] string key = "";

    public ContentLabel() { }
    public ContentLabel(string key) => this.key = key;

    public string Key => key;
    public object RuntimeKey => key;

    void IMadeFromText.MakeFromText(string text) => key = text;

    public override string ToString() => key;
}
