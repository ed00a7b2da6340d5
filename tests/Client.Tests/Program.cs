using Client.Tests;

// Tools that need the tests' code: pictures of all windows, and the list of what is left to build. "--world FILE" is a second game for tests.
LogBook.WritesToConsole = false;
switch (args)
{
    case ["--pictures", "--window", var text, var folder, .. var names] when text.Split('x') is [var width, var height]:
        WindowPictures.DrawAll(folder, names, (int.Parse(width), int.Parse(height)), false);
        return 0;
    case ["--pictures", var folder, "--longest", .. var names]:
        WindowPictures.DrawAll(folder, names, null, true);
        return 0;
    case ["--pictures", var folder, .. var names]:
        WindowPictures.DrawAll(folder, names, null, false);
        return 0;
    case ["--scenes", var folder, .. var names]:
        // For a few chosen windows the log is shown, because their developer wants to see its errors.
        LogBook.WritesToConsole = names.Length > 0;
        Console.WriteLine($"{WorldPictures.DrawAll(folder, names)} pictures of scenes and models");
        return 0;
    case ["--standins", .. var more]:
        LeftToBuild.List(silent: more.Contains("--silent"), [.. more.Where(static one => one != "--silent")]);
        return 0;
    case ["--world", var saveFile]:
        PracticeWorld.PracticeServer.RunStandalone(saveFile);
        return 0;
    default:
        Console.Error.WriteLine(
            "--pictures [--window 1600x900] FOLDER [--longest] [WINDOW ...]   or   --scenes FOLDER [NAME ...]   "
            + "or   --standins [--silent] [FEATURE ...]");
        return 2;
}
