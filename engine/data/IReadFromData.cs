namespace Vantor.Engine;

/// <summary>A class that reads its designer text itself, such as a list of calls or a graph.</summary>
public interface IReadFromData
{
    void ReadFromData(DataNode node, DataReader reader, string field);
}
