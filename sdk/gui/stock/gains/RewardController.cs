namespace Vantor.SDK;

/// <summary>Lets code announce granted items under some keys without knowing which window shows them. See <see cref="RewardViewConnector"/>.</summary>
public static class RewardController
{
    public const string SEPARATOR = ";";

    /// <summary>Raised with the items, the object that they came from, and the keys sorted and joined.</summary>
    public static event Action<Item[], SceneObject, string> OnRewardRequest;

    public static void Init() { }

    /// <summary>Sorts <paramref name="data"/> in place. True means that a connector exists, not that one matched.</summary>
    public static bool RewardRequest(Item[] items, SceneObject target, params string[] data)
    {
        if (OnRewardRequest == null)
            return false;
        Array.Sort(data);
        OnRewardRequest(items, target, string.Join(SEPARATOR, data));
        return true;
    }
}
