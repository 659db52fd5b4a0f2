namespace Cloverfold.Pictures;

static class Texts
{
    /// <summary>Reads a YAML text of the content folder; throws with file and line when it is damaged.</summary>
    public static DataNode Read(string content, string path)
    {
        var problems = new List<DataProblem>();
        using var text = new StreamReader(Path.Combine(content, path));
        return YamlText.Read(path, text, problems) ?? throw new InvalidDataException(problems[0].ToString());
    }
}
