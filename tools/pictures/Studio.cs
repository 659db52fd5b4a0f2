namespace Cloverfold.Pictures;

/// <summary>Draws the pictures of the content folder whose texts have changed.</summary>
sealed class Studio(string content)
{
    readonly List<IWorkshop> workshops =
    [
        new ModelWorkshop(content), new GroundWorkshop(content), new FigureWorkshop(content), new PortraitWorkshop(content),
        .. RoomWorkshop.ForAllRooms(content), new CoverWorkshop(content), .. VistaWorkshop.ForAllFolders(content),
    ];

    /// <summary>Draws the texts with one of the words in their path, all texts with `--all`, or else those that have changed. Returns their number.</summary>
    public int Draw(string[] words)
    {
        int count = 0;
        foreach (var workshop in workshops)
        {
            var atlas = new AtlasText(content, workshop.Folder);
            var gone = new HashSet<string>(atlas.Texts);
            var texts = Array.ConvertAll(Directory.GetFiles(Path.Combine(content, workshop.Folder), "*" + workshop.Ending), path => $"{workshop.Folder}/{Path.GetFileName(path)}");
            Array.Sort(texts, StringComparer.Ordinal);
            foreach (var text in texts)
            {
                gone.Remove(text);
                if (words.Length == 0 ? atlas.IsCurrent(text) : words is not ["--all"] && !Array.Exists(words, text.Contains))
                    continue;
                Console.WriteLine(text);
                atlas.Remove(text);
                // The atlas is saved after each text, so that an interrupted run keeps its finished pictures.
                atlas.Finish(text, workshop.Draw(text, atlas));
                count++;
            }
            foreach (var text in gone)
                atlas.Remove(text);
            if (gone.Count > 0)
                atlas.Save();
        }
        return count;
    }
}
