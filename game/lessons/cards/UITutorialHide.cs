/*
 * Asks GUIController to close the card, then completes without waiting.
 */
namespace Vantor.Game;

/// <summary>Closes the card.</summary>
public class UITutorialHide : TutorialAction
{
    protected override void Begin()
    {
        GUIController.CloseTutorial();
        Complete();
    }
}
