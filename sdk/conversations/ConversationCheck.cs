/*
 * Gathers the characters of the registries first, then looks up each active speaker of each phrase
 * among them. It reports a speaker without a character or prefab, and one whose animator lacks the
 * mood that the phrase names.
 */
namespace Vantor.SDK;

/// <summary>Finds speakers that the talk window could not draw.</summary>
sealed class ConversationCheck : ContentCheck
{
    public override string Rule => "Every speaker of a talk is a character with a picture, and has the moods that its lines name.";

    public override void Run(ContentReport report)
    {
        var characters = new List<CharacterPrefabs.Character>();
        report.ForEach<CharacterPrefabs>((_, registry) => characters.AddRange(registry.Prefabs));
        report.ForEach<PhraseNodeBase>((path, node) =>
        {
            // FindLast searches from the end, so the last of several rows for one entity counts.
            foreach (var phrase in node.Phrases)
                foreach (var speaker in phrase.ActiveSpeakers)
                    if (FindProblem(characters.FindLast(row => row.Entity == speaker), phrase.CustomAnimations.GetValueOrDefault(speaker)) is { } problem)
                        report.Add(path, node, "", $"'{speaker}' {problem}");
        });
    }

    static string FindProblem(CharacterPrefabs.Character character, string mood)
    {
        if (character == null || character.Prefab == null)
            return "is no character with a picture";
        var animator = character.Prefab.GetBelow<Animator>(true);
        // Without an animator or controller the list is empty, so a named mood is reported while a
        // null one passes.
        var moods = animator != null && animator.Controller != null ? animator.Controller.StateNames : [];
        return mood == null || moods.Contains(mood) ? null : $"has no mood '{mood}'{NearestNames.Hint(mood, moods)}";
    }
}
