namespace Vantor.SDK;

/// <summary>One phrase, such as "wait $seconds seconds", and the steps that it stands for.</summary>
sealed class Phrase
{
    readonly string[] words;

    public Phrase(string pattern, DataNode meaning)
    {
        (Pattern, Meaning, words) = (pattern, meaning, Split(pattern));
        foreach (var word in words)
            Rank += IsBlank(word) ? 1 : 100;
    }

    public string Pattern { get; }
    public DataNode Meaning { get; }

    /// <summary>Of several phrases that fit a line, the one with most fixed words wins, then the one with most blanks.</summary>
    public int Rank { get; }

    /// <summary>The pattern without the names of its blanks. Two phrases of the same shape cannot be told apart.</summary>
    public string Shape => string.Join(' ', words.Select(word => IsBlank(word) ? "$" : word));

    public static string[] Split(string line) => line.Split(' ', StringSplitOptions.RemoveEmptyEntries);

    /// <summary>Whether the line fits. If so, <paramref name="blanks"/> holds what it says for each blank, one word or several.</summary>
    public bool Match(string[] line, Dictionary<string, string> blanks)
    {
        return MatchFrom(0, 0);

        bool MatchFrom(int word, int position)
        {
            if (word == words.Length || position == line.Length)
                return word == words.Length && position == line.Length;
            if (!IsBlank(words[word]))
                return words[word] == line[position] && MatchFrom(word + 1, position + 1);
            for (var end = position + 1; end <= line.Length; end++)
                if (MatchFrom(word + 1, end))
                {
                    blanks[words[word][1..]] = string.Join(' ', line[position..end]);
                    return true;
                }
            return false;
        }
    }

    static bool IsBlank(string word) => word[0] == '$';
}
