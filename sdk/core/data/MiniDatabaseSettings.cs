namespace Vantor.SDK;

/// <summary>A record of a <see cref="MiniDatabase{T}"/>.</summary>
public class MiniDatabaseSettings
{
    public string Name = "";

    /// <summary>The number by which other components know this record: 0 or more, and unique.</summary>
    public int Index;
}
