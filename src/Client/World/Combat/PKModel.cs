namespace Vexal.UI;

/// <summary>Whom the hero may attack on which map.</summary>
public partial class PKModel : Model
{
    const int Modes = 10;
    readonly List<int> _list = [];

    /// <summary>The modes that a map allows. The list is the same for every call.</summary>
    public List<int> GetArea(int atkType)
    {
        _list.Clear();
        for (int mode = 0; mode < Modes; mode++) if ((atkType >> mode & 1) == 1) _list.Add(mode);
        return _list;
    }
}
