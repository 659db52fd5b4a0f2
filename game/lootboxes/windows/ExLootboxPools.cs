namespace Vantor.Game;

/// <summary>Shows the characters and the gift of a lootbox in the pools of a window.</summary>
static class ExLootboxPools
{
    /// <summary>Without a character, the pool is emptied and hidden.</summary>
    public static void ShowCharacter(this MobPrefabPool pool, CharacterPrefabs.DisplayCharacter character)
    {
        var template = character?.GetPrefab();
        if (template == null)
            pool.Deinit();
        pool.SceneObject.SetActive(template != null);
        if (template != null)
            pool.Init(template, character.Animation, loopAnimation: true);
    }

    /// <summary>Shows the gift of that level from the start of an animation, and returns its animator. Returns null without a gift.</summary>
    public static Animator ShowPresent(this MobPrefabPool pool, SceneObject[] presentTypes, LootboxLevel level, string animation)
    {
        pool.Deinit();
        if (presentTypes.Length == 0)
            return null;
        var animator = pool.Init(presentTypes[Math.Min((int)level, presentTypes.Length - 1)]).GetBelow<Animator>();
        if (animator != null)
            animator.Play(animation, 0, 0);
        return animator;
    }
}
