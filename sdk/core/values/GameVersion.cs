namespace Vantor.SDK;

/// <summary>The version of a build, in two numbers: 1.10 comes after 1.9.</summary>
public struct GameVersion : IEquatable<GameVersion>, IMadeFromText
{
    static GameVersion _current;

    public readonly int Major;
    public readonly int Minor;

    /// <summary>Reads the first two numbers of a text such as "1.10.3"; throws a format error for anything else.</summary>
    public GameVersion(string _line)
    {
        var parts = _line.Split('.', ',');
        Major = int.Parse(parts[0], CultureInfo.InvariantCulture);
        Minor = parts.Length > 1 ? int.Parse(parts[1], CultureInfo.InvariantCulture) : 0;
    }

    public GameVersion(int _major, int _minor) => (Major, Minor) = (_major, _minor);

    /// <summary>The version of the running build.</summary>
    public static GameVersion Current => _current.IsDefined() ? _current : _current = new GameVersion(App.Version);

    void IMadeFromText.MakeFromText(string text) => this = new GameVersion(text);

    /// <summary>False for 0.0, which means no version.</summary>
    public readonly bool IsDefined() => Major + Minor > 0;

    /// <summary>Returns whether this version is newer than the saved one and not newer than the running build.</summary>
    public readonly bool IsReachedFrom(GameVersion _saved) => Current >= this && _saved < this;

    public override readonly string ToString() => string.Create(CultureInfo.InvariantCulture, $"{Major}.{Minor}");

    public static bool operator ==(GameVersion _lhs, GameVersion _rhs) => _lhs.Equals(_rhs);
    public static bool operator !=(GameVersion _lhs, GameVersion _rhs) => !_lhs.Equals(_rhs);
    public static bool operator >(GameVersion _lhs, GameVersion _rhs) =>
        _lhs.Major > _rhs.Major || (_lhs.Major == _rhs.Major && _lhs.Minor > _rhs.Minor);
    public static bool operator <(GameVersion _lhs, GameVersion _rhs) => _rhs > _lhs;
    public static bool operator >=(GameVersion _lhs, GameVersion _rhs) => !(_rhs > _lhs);
    public static bool operator <=(GameVersion _lhs, GameVersion _rhs) => !(_lhs > _rhs);

    /// <summary>
    /// Returns whether the version, read as a decimal number, is within 0.001 of the number. Here 1.10 equals 1.1.
    /// </summary>
    public static bool operator ==(GameVersion _ver, float _number)
    {
        var fraction = (double)_ver.Minor;
        while (fraction >= 1)
            fraction /= 10;
        return Math.Abs(_ver.Major + fraction - _number) < 0.001;
    }

    public static bool operator !=(GameVersion _ver, float _number) => !(_ver == _number);

    public readonly bool Equals(GameVersion other) => Major == other.Major && Minor == other.Minor;

    public override readonly bool Equals(object obj) => obj is GameVersion other && Equals(other);

    public override readonly int GetHashCode() => HashCode.Combine(Major, Minor);
}
