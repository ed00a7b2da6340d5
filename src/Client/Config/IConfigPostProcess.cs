/// <summary>Tables whose rows fill indexes of their own: all rows are read while the file loads.</summary>
public interface IConfigPostProcess
{
    /// <summary>Once for each row, on the loading thread: touch nothing but this row and the class's own indexes.</summary>
    void OnConfigParseCompleted();
}
