namespace Vantor.Engine;

/// <summary>
/// The content catalogue, `content/catalogue.yaml`: addresses and labels of content, the order of the scenes, and the folders that are downloaded
/// before use.
/// </summary>
public sealed class ContentCatalogue : DataAsset
{
    [Description("the content behind each label; `folder/*` stands for all below a folder")]
    public Dictionary<string, string[]> labels = [];

    [Description("further addresses, each with the path that it stands for")]
    public Dictionary<string, string> addresses = [];

    [Description("the scenes by number, the first one is 0")]
    public string[] scenes = [];

    [Description("folders whose content is downloaded before its first use")]
    public string[] remote = [];
}
