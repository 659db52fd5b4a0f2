namespace Vantor.Engine;

/// <summary>An engine class with a written form of its own, such as a list of calls.</summary>
interface IReadFromData
{
    void ReadFromData(DataNode node, DataReader reader, string field);
}
