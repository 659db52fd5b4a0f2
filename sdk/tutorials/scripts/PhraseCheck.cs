/*
 * Goes through all phrases and reports those that clash and those whose steps lead nowhere. Run
 * compares the shapes, then CheckStep descends into each meaning until it meets a tagged stage,
 * which CheckStage examines, or a line, which is looked up among the phrases.
 */
namespace Vantor.SDK;

/// <summary>Finds mistakes in phrases, also in those that no script uses yet.</summary>
sealed class PhraseCheck : ContentCheck
{
    public override string Rule => "No two phrases read alike, and each stands for stages and phrases that exist.";

    public override void Run(ContentReport report)
    {
        var shapes = new Dictionary<string, Phrase>();
        foreach (var phrase in StageScript.All)
        {
            // The first phrase of a shape stays in the dictionary, so later ones are reported
            // against it: "wait $a" and "wait $b" both have the shape "wait $".
            if (!shapes.TryAdd(phrase.Shape, phrase))
                DataProblems.Report(phrase.Meaning, $"'{phrase.Pattern}' reads like the phrase at {shapes[phrase.Shape].Meaning}");
            CheckStep(phrase.Meaning);
        }
    }

    /// <summary>
    /// A node with a single entry is a phrase with details after its colon, so the key is the line
    /// to look up. The line "$steps" is passed over because the caller's own list replaces it.
    /// </summary>
    static void CheckStep(DataNode step)
    {
        if (step.Tag != null)
            CheckStage(step);
        else if (step.Kind == DataKind.List)
            step.Entries.ForEach(entry => CheckStep(entry.Value));
        else if ((step.Entries is [var only] ? only.Key : step.Text) is var line && line != "$steps" && StageScript.Find(line, []) == null)
            DataProblems.Report(step, $"there is no phrase like '{line}'");
    }

    static void CheckStage(DataNode stage)
    {
        if (StoredClasses.Find(stage.Tag, typeof(TutorialStage), out var problem) is not { } type)
        {
            DataProblems.Report(stage, problem);
            return;
        }
        foreach (var field in stage.Entries)
            if (StoredFields.Find(type, field.Key) == null)
                DataProblems.Report(field.Value, $"{type.Name} has no field '{field.Key}'");
    }
}
