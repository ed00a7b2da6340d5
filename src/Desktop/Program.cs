using System.Runtime.CompilerServices;
using Groundwork;

// Layouts name the game's classes: they must be known before the first is read.
RuntimeHelpers.RunModuleConstructor(typeof(UILoader).Module.ModuleHandle);

// Another folder for settings, downloads and the practice world: several players on one machine, or a fresh start.
if (args is ["--data", var data, .. var others]) (StoreRoots.Persistent, args) = (data, others);

Pictures.Show = Vexal.UI.WindowPictures.Show;
switch (args)
{
    case ["--pictures", var folder, .. var names]:
        int world = names.Length == 0 ? WorldPictures.DrawAll(folder) : 0;
        Console.WriteLine($"{world + Pictures.DrawAll(folder, names.Length == 0 ? null : names)} pictures in {Path.GetFullPath(folder)}");
        break;
    case ["--pack", var folder]:
        Console.WriteLine($"{Packer.WriteAll(folder)} files in {Path.GetFullPath(folder)}");
        break;
    case ["--world"]:
        PracticeWorld.PracticeServer.RunAlone();
        break;
    default:
        Console.WriteLine("Vexal");
        break;
}
