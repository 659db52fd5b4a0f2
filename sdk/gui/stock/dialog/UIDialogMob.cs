namespace Vantor.SDK;

/// <summary>A character who says something.</summary>
public class UIDialogMob : UIDialogCharacter<UIDialogMob>
{
    public override void Init(UIDialog owner, UIDialog.Data data)
    {
        var mob = (UIDialog.Mob)data;
        Show(mob.id, mob.animation, mob.bubbleText);
    }
}
