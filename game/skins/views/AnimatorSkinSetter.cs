/*
 * Swaps the animator's controller when SetSkin finds the skin's id in the stored pairs. If several
 * pairs name the same skin, the last one counts, so a later entry overrides an earlier one.
 */
namespace Vantor.Game;

/// <summary>Gives an animator another controller for each skin.</summary>
public class AnimatorSkinSetter : SkinSetter
{
    [Stored] Animator animator;
    [Stored] List<AnimatorSkin> animatorSkins = [];

    public override void SetSkin(Skin skin)
    {
        if (animatorSkins.FindLast(pair => pair.SkinID == skin.ID) is { } found)
            animator.Controller = found.Controller;
    }

    public class AnimatorSkin
    {
        [Stored, Id(typeof(SkinDatabase))] int skinId = -1;
        [Stored] AnimController controller;

        public int SkinID { get => skinId; set => skinId = value; }
        public AnimController Controller => controller;
    }
}
