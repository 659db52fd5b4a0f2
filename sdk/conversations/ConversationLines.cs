namespace Vantor.SDK;

/// <summary>
/// Reads the spoken rows of a talk, `marta happy: text_key`, and seats their speakers. Each position holds one speaker; a new speaker
/// takes a free position, or that of whoever has been silent longest.
/// </summary>
sealed class ConversationLines
{
    static readonly string[] Sides = ["Left", "Right"];

    /// <summary>The speakers on screen, with the most recent one last.</summary>
    readonly List<(EntityData Speaker, string Position)> seats = [];

    public BaseConversationNode Read(GraphRow row)
    {
        var (words, spoken) = row.TakeLine();
        var side = Array.Find(Sides, name => words.Length > 1 && name.Equals(words[^1], StringComparison.OrdinalIgnoreCase));
        var moods = words[1..(side == null ? ^0 : ^1)];
        if (moods.Length > 1)
            row.Report("a line starts with its speaker, at most one mood, and perhaps left or right");

        var phrase = new ConversationPhrase(row.Read<StringLocale>(spoken, words[0]) ?? "", row.Take("sound")?.Text ?? "");
        if (row.Read<EntityData>(spoken.WithText(words[0]), "speaker") is var speaker && speaker != null)
        {
            phrase.SetSpeaker(speaker, moods.Length > 0 ? moods[0] : null);
            Seat(speaker, side);
        }

        PhraseNodeBase node = row.Take("answers") is { } answers
            ? new QuestionNode { phrase = phrase, answers = [.. row.ReadBranches<ConversationAnswer>(answers, QuestionNode.AnswerFieldName)] }
            : new ConversationNode { phrases = [phrase] };
        node.speakers = [.. seats.ConvertAll(static seat => new ConversationSpeaker(seat.Speaker, seat.Position))];
        node.Tag = row.Take("tag")?.Text ?? "";
        var args = row.Take("args")?.Entries ?? [];
        node.phraseArgs = new string[args.Count];
        for (var i = 0; i < args.Count; i++)
            row.Add(BaseConversationNode.NumberedPort(nameof(node.phraseArgs), i), args[i].Value);
        return node;
    }

    void Seat(EntityData speaker, string side)
    {
        side ??= seats.Find(seat => seat.Speaker == speaker).Position
            ?? Array.Find(Sides, name => !seats.Exists(seat => seat.Position == name))
            ?? seats[0].Position;
        seats.RemoveAll(seat => seat.Speaker == speaker || seat.Position == side);
        seats.Add((speaker, side));
    }
}
