using System.ComponentModel;

namespace Vantor.Engine;

/// <summary>Names for content beside its paths, the order of the scenes, and what is fetched before use: `content/catalogue.yaml`.</summary>
public sealed class ContentCatalogue : DataAsset
{
    [Description("the content behind each label; `folder/*` stands for all below a folder")]
    public Dictionary<string, string[]> labels = [];

    [Description("the path behind each other address")]
    public Dictionary<string, string> addresses = [];

    [Description("the scenes by number, the first one is 0")]
    public string[] scenes = [];

    [Description("folders whose content is downloaded before its first use")]
    public string[] remote = [];
}
