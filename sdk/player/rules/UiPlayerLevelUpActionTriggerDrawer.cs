namespace Vantor.SDK;

/// <summary>Tells that a trigger goes off when the player's level rises.</summary>
public class UiPlayerLevelUpActionTriggerDrawer : UiActionTriggerDrawerBase
{
    [Stored] Text descriptionText;
    [Stored] string levelUpTriggerDescriptionTag = "";

    public override void Init(IActionTrigger _actionTrigger)
    {
        base.Init(_actionTrigger);
        descriptionText.text = Language.Get(levelUpTriggerDescriptionTag);
    }
}
