namespace Vantor.SDK;

/// <summary>A value that holds for one day of the game, such as a count of today. The next day begins with the default, also while the game runs.</summary>
public sealed class OfToday<T>
{
    T value;
    long day;

    /// <summary>A clock that is set back does not end the day.</summary>
    public T Value
    {
        get => Player.DayOf(Clocks.time) <= day ? value : default;
        set => (this.value, day) = (value, Player.DayOf(Clocks.time));
    }

    public static implicit operator T(OfToday<T> ofToday) => ofToday.Value;
}
