/*
 * Holds a tab's icon, label key and entity categories, by which UISkins sorts the owners into
 * tabs.
 */
namespace Vantor.Game;

/// <summary>One tab of the skins window.</summary>
public class SkinOwnerCategory
{
    [Stored] Sprite icon;

    [Stored, Description("the key of its label")]
    string name = "";

    [Stored, Category, Description("the categories of the entity types that it lists")]
    int[] categories = [];

    public Sprite Icon => icon;
    public string Name => name;
    public int[] Categories => categories;
}
