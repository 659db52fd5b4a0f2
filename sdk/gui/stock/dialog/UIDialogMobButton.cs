namespace Vantor.SDK;

/// <summary>A character whose speech bubble has a button. The button does not close the dialog.</summary>
public class UIDialogMobButton : UIDialogCharacter<UIDialogMobButton>
{
    [Stored] Text mobBubbleButtonText;
    [Stored] Button mobBubbleButton;

    public override void Init(UIDialog owner, UIDialog.Data data)
    {
        var mob = (UIDialog.MobButton)data;
        Show(mob.id, mob.animation, mob.bubbleText);
        mobBubbleButtonText.text = mob.buttonText;
        mobBubbleButton.Clicks.Clear();
        mobBubbleButton.Clicks.Add(() => mob.buttonAction?.Invoke());
    }
}
