/*
 * Compare puts the count on the left of the operator, so Less is true for count 2 and value 3;
 * Equal, like a number outside the enum, falls to the default arm.
 */
namespace Vantor.SDK;

/// <summary>A condition that compares a count with a number.</summary>
public abstract class TutorialConditionCount : TutorialCondition
{
    public enum Kind
    {
        Less = 0,
        More = 1,
        Equal = 2,
        LessEqual = 3,
        MoreEqual = 4,
    }

    protected static bool Compare(int count, Kind kind, int value) => kind switch
    {
        Kind.Less => count < value,
        Kind.More => count > value,
        Kind.LessEqual => count <= value,
        Kind.MoreEqual => count >= value,
        _ => count == value,
    };
}
