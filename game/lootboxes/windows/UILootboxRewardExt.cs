/*
 * Adds two character pictures to every lootbox shown, and for one whose cLootbox is null also a
 * gift that idles for half a second before it opens. ShowNextLootbox fills the pools and starts
 * the timer, PlayOpening cross-fades the gift, and TryClose empties the pools once IsComplete
 * holds.
 */
namespace Vantor.Game;

/// <summary>A reward window that shows the lootbox's characters, and a gift for lootboxes that the album does not sell.</summary>
public class UILootboxRewardExt : UILootboxReward
{
    const float IdleSeconds = 0.5f, FadeSeconds = 0.2f;

    [Stored] MobPrefabPool majorCharacter, minorCharacter, presentPool;
    [Stored] string idleAnimationName = "Idle", openAnimationName = "Open";

    [Stored, Description("the gift for each lootbox level; the last one also serves all higher levels")]
    SceneObject[] presentTypes = [];

    Animator presentAnimator;

    /// <summary>
    /// False also without an active element, so callers need no null check first.
    /// </summary>
    bool IsPlain => activeElement is { cLootbox: null };

    public override void ShowNextLootbox()
    {
        base.ShowNextLootbox();
        if (activeElement == null)
            return;
        majorCharacter.ShowCharacter(activeElement.Lootbox.MajorCharacter);
        minorCharacter.ShowCharacter(activeElement.Lootbox.MinorCharacter);
        if (!IsPlain)
            return;
        presentAnimator = presentPool.ShowPresent(presentTypes, activeElement.Lootbox.Level, idleAnimationName);
        this.CallTimeout(PlayOpening, IdleSeconds);
    }

    public override void PlayOpening()
    {
        base.PlayOpening();
        if (IsPlain && presentAnimator != null)
            presentAnimator.CrossFade(openAnimationName, FadeSeconds);
    }

    public override void CollectActive()
    {
        // The flag is forced on only for the base call and then put back, so the stored setting
        // still governs the next lootbox.
        var designed = showDropAnimation;
        showDropAnimation |= IsPlain;
        base.CollectActive();
        showDropAnimation = designed;
    }

    protected override bool TryClose()
    {
        if (IsComplete)
        {
            // Dropped before the pool is emptied, so that a PlayOpening after this skips the
            // cross-fade.
            presentAnimator = null;
            presentPool.Deinit();
            majorCharacter.ShowCharacter(null);
            minorCharacter.ShowCharacter(null);
        }
        return base.TryClose();
    }
}
