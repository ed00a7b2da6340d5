Console.WriteLine("Vexal");
