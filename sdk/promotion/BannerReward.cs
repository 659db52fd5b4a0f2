namespace Vantor.SDK;

/// <summary>Pays once for each promoted game that the player has tapped and then installed.</summary>
public static class BannerReward
{
    const int StepMilliseconds = 100;

    /// <summary>Raised for each rewarded game with the kind and the file code of the picture that was tapped.</summary>
    public static event Action<PromoType, string> OnRewardCollected;

    /// <summary>Returns whether a reward was granted.</summary>
    public static async Task<bool> TryReward(List<GamePromo> games, List<Item> rewards)
    {
        await CheckInstalledGames(games);
        await Player.OnLoadFinishedAsync();
        // All games are looked at, because the device may have answered after an earlier check had stopped waiting.
        var due = games.FindAll(static game => game.Installed && game.Clicked && !game.Rewarded);
        if (due.Count == 0)
            return false;
        foreach (var game in due)
        {
            OnRewardCollected.Execute(game.LastClickType, game.LastClickName);
            game.SetRewarded();
        }
        Reward(Multiply(rewards, due.Count), string.Join(", ", due.Select(static game => game.Name)));
        return true;
    }

    /// <summary>Marks the games that are installed now and were not before, and returns them.</summary>
    public static async Task<List<GamePromo>> CheckInstalledGames(List<GamePromo> games)
    {
        var candidates = games.FindAll(static game => !game.Installed && !game.Rewarded);
        var found = new List<GamePromo>();
        var isCached = false;
        ExternalAppTools.CachePackages(() => isCached = true);
        await WaitFor(() => isCached, 20);
        foreach (var game in candidates)
        {
            var isAnswered = false;
            ExternalAppTools.CheckPackageAppIsPresent(game.Bundle, false, isPresent =>
            {
                isAnswered = true;
                if (!isPresent)
                    return;
                game.Installed = true;
                found.Add(game);
            });
            await WaitFor(() => isAnswered, 10);
        }
        return found;
    }

    public static List<Item> Multiply(List<Item> items, int factor) => items.ConvertAll(item => new Item(item.id, item.Count * factor));

    /// <summary>Adds the items at once. They fly to their counters when the player has read the dialog.</summary>
    public static void Reward(List<Item> items, string gameNames)
    {
        PlayerItems.EffectDelayBegin();
        PlayerItems.Current.AddItems(items, Player.Current.SceneObject, ProcessMethod.NoCheck);
        var effects = PlayerItems.EffectDelayEnd();
        Player.Current.TrySave(false);
        Delay.Queue.CallInQueue(() => Messages.ShowDialog("gift_default_title".Localize(), _ => PlayerItems.EffectDelayExecute(effects),
            Language.Get("Tarnel_reward", items.Count.ToString()) + Text.Escape(gameNames), items, "collect".Localize()),
            Delay.Condition.Defaults, Delay.Priority.Normal);
    }

    static async Task WaitFor(Func<bool> isDone, int steps)
    {
        for (var step = 0; step < steps && !isDone(); step++)
            await ExTask.Wait(StepMilliseconds);
    }
}
