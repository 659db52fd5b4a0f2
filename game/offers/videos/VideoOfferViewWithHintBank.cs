namespace Vantor.Game;

/// <summary>A video offer whose question mark opens the plain hint instead of the item hint.</summary>
public class VideoOfferViewWithHintBank : VideoOfferViewWithHint
{
    protected override void OpenHint(string description, Transform target) =>
        GUIController.ShowHint(target, new HintData { description = description, flags = [HintFlags.CleanDescription] });
}
