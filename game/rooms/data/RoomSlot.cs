using System.Text.RegularExpressions;

namespace Vantor.Game;

/// <summary>A named place in a room's picture. In designer data one word names the only slot of the item of that name.</summary>
public class RoomSlot : IMadeFromText
{
    static readonly Regex partChecker = new(@"^p(art)?\d+$");

    [Description("the item's name, with a suffix such as _p2 when the item has several parts")]
    public string part;
    public string item;

    public RoomSlot() { }

    public RoomSlot(string spriteName) => ParceSlot(spriteName, out _);

    public RoomSlot(string spriteName, out string variant) => ParceSlot(spriteName, out variant);

    public static string CleanName(string name) => name.ToLowerInvariant().Replace(' ', '_');

    /// <summary>Fills the slot from a sprite name such as old_sofa_v2_part1.</summary>
    public void ParceSlot(string spriteName, out string variant)
    {
        var pieces = new List<string>(spriteName.Split('_'));
        var suffix = "";
        if (partChecker.IsMatch(pieces[^1]))
        {
            suffix = "_" + CleanName(pieces[^1]);
            pieces.RemoveAt(pieces.Count - 1);
        }
        if (pieces.Count > 0 && pieces[^1].StartsWith('v'))
        {
            variant = pieces[^1];
            pieces.RemoveAt(pieces.Count - 1);
        }
        else
        {
            variant = "error";
            EngineLog.Error("Wrong name structure! " + spriteName);
        }
        item = CleanName(string.Join('_', pieces));
        part = item + suffix;
    }

    void IMadeFromText.MakeFromText(string text) => part = item = text;
}
