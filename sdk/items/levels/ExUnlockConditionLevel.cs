namespace Vantor.SDK;

public static class ExUnlockConditionLevel
{
    /// <summary>Returns the first level that a condition or a list of conditions requires, or 0.</summary>
    public static int GetUnlockLevel(this IUnlockCondition condition)
    {
        if (condition is UnlockConditionLevel byLevel)
            return byLevel.RequiredLevel;
        if (condition is IUnlockConditionList list)
            foreach (var part in list.Conditions)
                if (GetUnlockLevel(part) is var level and > 0)
                    return level;
        return 0;
    }
}
