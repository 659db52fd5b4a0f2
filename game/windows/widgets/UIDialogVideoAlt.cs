namespace Vantor.Game;

/// <summary>The video part of a dialog, with a list of item categories for designers. It behaves like its base.</summary>
public class UIDialogVideoAlt : UIDialogVideo
{
    [Category]
    public int[] excludeCategories = [];
}
