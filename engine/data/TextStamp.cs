namespace Vantor.Engine;

/// <summary>Tells whether a text is still the one that was compiled.</summary>
readonly record struct TextStamp(long Length, long Time)
{
    public static TextStamp Of(FileInfo file) => new(file.Length, file.LastWriteTimeUtc.Ticks);
}
