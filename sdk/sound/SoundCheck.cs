namespace Vantor.SDK;

/// <summary>Finds unknown sound names.</summary>
sealed class SoundCheck : ContentCheck
{
    public override string Rule => "Every sound that is named exists.";

    public override void Run(ContentReport report)
    {
        var marked = new Dictionary<Type, List<StoredField>>();
        report.ForEach<object>((path, owner) =>
        {
            if (!marked.TryGetValue(owner.GetType(), out var fields))
                marked[owner.GetType()] = fields = new List<StoredField>(StoredFields.Of(owner.GetType())).FindAll(static field => field.Has<SoundAttribute>());
            foreach (var field in fields)
                if (field.Get(owner) is string { Length: > 0 } name && Sound.GetAudioItem(name) == null)
                    report.Add(path, owner, field.Name, $"there is no sound '{name}'{NearestNames.Hint(name, SoundDatabase.EnumerateEntries().Select(static sound => sound.ObjectName))}");
        });
    }
}
