namespace Vantor.SDK;

/// <summary>An item cell with a badge on its corner. Each Init hides the badge.</summary>
public class BadgeItemPrefab : ItemPrefab
{
    [Stored] SceneObject badge;
    [Stored, Description("left out, the first text below the badge")] Text badgeText;

    /// <param name="text">Null keeps the badge's present text.</param>
    public void SetBadge(bool visible, string text = null)
    {
        if (badge == null)
            return;
        badge.SetActive(visible);
        if (badgeText == null)
            badgeText = badge.GetBelow<Text>(true);
        if (text != null && badgeText != null)
            badgeText.text = text;
    }

    protected override void HideMarks() => SetBadge(false);
}
