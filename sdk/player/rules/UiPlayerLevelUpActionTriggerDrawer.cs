namespace Vantor.SDK;

/// <summary>Shows that a trigger fires when the player levels up.</summary>
public class UiPlayerLevelUpActionTriggerDrawer : UiActionTriggerDrawerBase
{
    [Stored] Text descriptionText;
    [Stored] string levelUpTriggerDescriptionTag = "";

    public override void Init(IActionTrigger _actionTrigger)
    {
        base.Init(_actionTrigger);
        descriptionText.text = levelUpTriggerDescriptionTag.Localize();
    }
}
