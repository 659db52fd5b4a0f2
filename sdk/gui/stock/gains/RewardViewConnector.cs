/*
 * Listens to RewardController from creation to destruction and opens its window when the joined
 * keys of a request equal its own.
 */
namespace Vantor.SDK;

/// <summary>Passes the reward requests that have exactly its keys to a window.</summary>
public class RewardViewConnector : SceneComponent
{
    [Stored, RewardFlag, Description("the keys that it answers to; they must be in ascending order")]
    string[] rewardFlags = [];

    [Stored, Description("the window that shows the reward, an IRewardWindow")]
    SceneComponent _targetUI;

    [Stored, Description("the display variant that the window is asked for")]
    string filterID;

    string _key = "";

    /// <summary>
    /// Joined on first use and then kept, so later changes of rewardFlags have no effect once a key
    /// exists.
    /// </summary>
    public string key => string.IsNullOrWhiteSpace(_key) ? _key = string.Join(RewardController.SEPARATOR, rewardFlags) : _key;

    public IRewardWindow targetUI => _targetUI as IRewardWindow;

    protected override void WhenCreated() => RewardController.OnRewardRequest += OnRewardRequest;

    protected override void WhenDestroyed() => RewardController.OnRewardRequest -= OnRewardRequest;

    void OnRewardRequest(Item[] items, SceneObject target, string keys)
    {
        // The controller sorts before joining, so a request for b and a arrives as "a;b".
        if (keys == key)
            targetUI.Show(items, target, filterID);
    }
}
