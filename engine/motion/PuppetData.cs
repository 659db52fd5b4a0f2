/*
 * Supplies the clips that a Puppet finds by object name, the first match winning, and the pictures
 * that its skins exchange.
 */
namespace Vantor.Engine;

/// <summary>The clips and the skins of a puppet.</summary>
[AssetHome("figures")]
public sealed class PuppetData : DataAsset
{
    public List<AnimClip> Clips = [];

    [Description("for each skin: the pictures of those parts that look other than in the template, by the parts' paths")]
    public Dictionary<string, Dictionary<string, Sprite>> Skins = [];

    /// <summary>
    /// A clip that starts on an idle track gets no cross-fade.
    /// </summary>
    [Description("seconds of the cross-fade between two clips")]
    public float Mix = 0.1f;
}
