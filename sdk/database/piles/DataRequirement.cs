namespace Vantor.SDK;

/// <summary>Which entries need a block that a view reads.</summary>
public enum DataRequirement
{
    NotRequired = -1,
    ForNewElements = 0,
    ForAllElements = 1,
}
