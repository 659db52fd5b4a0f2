namespace Vantor.SDK;

/// <summary>How a change of the inventory is shown to the player.</summary>
public enum DisplayType
{
    Normal = 0,
    Popup = 1,
    DoNotShow = 2,
    Hidden = 3,
    Drop = 4,
    Message = 5,
    Fountain = 6,
}
