namespace Vantor.Game;

/// <summary>When a trader renews its stock.</summary>
public enum TimeMode
{
    ByHours = 0,
    ByCooldown = 1,
}
