namespace Vantor.SDK;

/// <summary>
/// A file of phrases: the short sentences in which lessons and quests are written. Every feature brings its own file, and all of them
/// are known everywhere.
/// </summary>
public class Phrases : DataAsset
{
    [Description("each phrase, with $names for its blanks, and the stage or the list of steps that it stands for")]
    public Dictionary<string, DataNode> phrases = [];
}
