/*
 * Holds a text with its sound, speakers and moods, and turns the mood rows into a dictionary on
 * first use. That dictionary is built once and kept, so SetSpeaker has to come before the first
 * read of CustomAnimations.
 */
namespace Vantor.SDK;

/// <summary>One text of a talk, with those who say it.</summary>
public class ConversationPhrase
{
    [Stored] StringLocale text = new();

    [Stored, Sound] string sound = "";

    [Stored, Description("the characters who say it; all others listen")]
    EntityData[] activeSpeakers = [];

    [Stored, Description("the moods of characters during this phrase")]
    ConversationCustomAnimation[] customAnimations = [];

    string[] args;
    Dictionary<EntityData, string> customAnimationsCache;

    public ConversationPhrase() { }

    public ConversationPhrase(StringLocale text, string sound = "") => (this.text, this.sound) = (text, sound);

    /// <summary>
    /// Looked up anew on each read, so values given to SetArgs show from the next read on.
    /// </summary>
    public string Text => Language.Get(text.Tag, args ?? []);

    /// <summary>The tag of the node that shows it.</summary>
    public string Tag { get; private set; }

    public string Sound => sound;
    public EntityData[] ActiveSpeakers => activeSpeakers;

    public Dictionary<EntityData, string> CustomAnimations
    {
        get
        {
            if (customAnimationsCache == null)
            {
                customAnimationsCache = [];
                // Rows without a speaker are left out, and a later row for the same speaker wins:
                // happy, then sad, gives sad.
                foreach (var custom in customAnimations)
                    if (custom.speaker != null)
                        customAnimationsCache[custom.speaker] = custom.animation;
            }
            return customAnimationsCache;
        }
    }

    /// <summary>Sets the values for the placeholders of the text.</summary>
    public void SetArgs(string[] values) => args = values;

    public void SetTag(string tag) => Tag = tag;

    internal void SetSpeaker(EntityData speaker, string mood)
    {
        activeSpeakers = [speaker];
        // A null mood adds no row, so looking the speaker up yields null, which ConversationCheck
        // accepts as no mood named.
        customAnimations = mood == null ? [] : [new ConversationCustomAnimation { speaker = speaker, animation = mood }];
    }
}
