/*
 * Holds settings for talks in stored fields behind getters; Positions hands out the array itself,
 * so a caller that writes to it changes the database's own list.
 */
namespace Vantor.SDK;

/// <summary>All talks, and the positions that their speakers may take.</summary>
public class ConversationDatabase : Database<ConversationDatabase, ConversationData>
{
    [Stored] string conversationsPath = "Assets/Conversations";
    [Stored, Description("the names of the places at which speakers can stand")] string[] positions = ["Left", "Right"];

    [Stored, Description("a speaker keeps its mood when a phrase names none")]
    bool saveCustomAnimation;

    public string ConversationPath => conversationsPath;
    public string[] Positions => positions;
    public bool SaveCustomAnimation => saveCustomAnimation;
}
