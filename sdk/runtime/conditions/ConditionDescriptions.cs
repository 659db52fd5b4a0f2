namespace Vantor.SDK;

/// <summary>
/// Turns a condition into a hint about what is missing, and guides the player there. It uses the provider that this asset lists
/// for the condition's exact class.
/// </summary>
[Settings]
public class ConditionDescriptions : Settings<ConditionDescriptions>
{
    static readonly ConditionDescriptionDefault defaultDescription = new();

    [Stored] List<IConditionDescription> descriptions = [];
    Dictionary<Type, IConditionDescription> typeDictionary;

    public static string GetDescription(ICondition _condition) =>
        Instance.GetConditionDescription(_condition).GetDescription(_condition);

    public static bool CanShow(ICondition _condition) => Instance.GetConditionDescription(_condition).CanShow(_condition);

    /// <summary>Returns false if there is nothing to show the player.</summary>
    public static bool Show(ICondition _condition)
    {
        var provider = Instance.GetConditionDescription(_condition);
        if (!provider.CanShow(_condition))
            return false;
        provider.Show(_condition);
        return true;
    }

    public IConditionDescription GetConditionDescription(ICondition _condition) => GetConditionDescription(_condition?.GetType());

    public IConditionDescription GetConditionDescription(Type _type)
    {
        if (typeDictionary == null)
        {
            typeDictionary = [];
            foreach (var provider in descriptions)
                typeDictionary.Add(provider.ConditionType, provider);
        }
        return typeDictionary.GetOrDefault(_type, defaultDescription);
    }

    /// <summary>Uses the description of the first part of a composite condition that has one.</summary>
    public class ConditionDescriptionDefault : IConditionDescription
    {
        public Type ConditionType => typeof(ICondition);

        public string GetDescription(ICondition _condition)
        {
            foreach (var child in Children(_condition))
                if (ConditionDescriptions.GetDescription(child) is { } text)
                    return text;
            return null;
        }

        public bool CanShow(ICondition _condition) => Array.Exists(Children(_condition), ConditionDescriptions.CanShow);

        public void Show(ICondition _condition) => Array.Exists(Children(_condition), ConditionDescriptions.Show);

        static ICondition[] Children(ICondition condition) => (condition as IConditionList)?.Conditions ?? [];
    }
}
