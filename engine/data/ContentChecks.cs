namespace Vantor.Engine;

/// <summary>Runs every <see cref="ContentCheck"/> over the whole content.</summary>
public static class ContentChecks
{
    /// <summary>Returns all mistakes. Loading all content reveals unknown classes and fields, unreadable values and broken references.</summary>
    public static List<DataProblem> Run()
    {
        // The services have loaded much of the content already, and each mistake is reported only once.
        var problems = DataProblems.SoFar();
        DataProblems.Found += problems.Add;
        WrittenAt.Begin();
        var assets = AssetStore.LoadEverything();
        var report = new ContentReport(assets);
        foreach (var (path, builder) in report.AssetsOf<IBuildsTemplate>())
            if (builder.Template is { } template)
                assets.Add((path, template));
        foreach (var type in StoredClasses.Derived(typeof(ContentCheck)))
            ((ContentCheck)Activator.CreateInstance(type)!).Run(report);
        WrittenAt.End();
        DataProblems.Found -= problems.Add;
        problems.AddRange(report.Problems);
        return problems;
    }
}
